-- Sets up the database of the shared world; running it again does no harm. The database has to be
-- made like this: createdb --template template0 --locale C --encoding UTF8 NAME
-- It needs PostgreSQL's administrator. The server is the database's owner, and needn't be more.
-- Its indexes are the server's own work, at its start: they follow from the game's list of nodes.
\set ON_ERROR_STOP on
SET client_min_messages = warning;
BEGIN;

DO $$
BEGIN
    IF (SELECT datcollate <> 'C' OR pg_encoding_to_char(encoding) <> 'UTF8'
        FROM pg_database WHERE datname = current_database()) THEN
        RAISE 'this database needs --locale C and --encoding UTF8: keys are compared as bytes';
    END IF;
END $$;

-- A lock that isn't free after that time is looked at for a deadlock; its steps then run again.
-- Compiling a plan takes longer than what the server asks for. What fails it says itself, once a
-- minute: players could else fill the disk with the database's log. A server that falls silent
-- inside a step keeps its locks for 5 s, and its connections for a minute: others need them.
DO $$
BEGIN
    EXECUTE format('ALTER DATABASE %I SET deadlock_timeout = ''20ms''', current_database());
    EXECUTE format('ALTER DATABASE %I SET jit = off', current_database());
    EXECUTE format('ALTER DATABASE %I SET idle_in_transaction_session_timeout = ''5s''',
                   current_database());
    EXECUTE format('ALTER DATABASE %I SET tcp_keepalives_idle = 30', current_database());
    EXECUTE format('ALTER DATABASE %I SET tcp_keepalives_interval = 10', current_database());
    EXECUTE format('ALTER DATABASE %I SET tcp_keepalives_count = 3', current_database());
    EXECUTE format('ALTER DATABASE %I SET tcp_user_timeout = ''60s''', current_database());
    EXECUTE format('ALTER DATABASE %I SET log_min_messages = ''log''', current_database());
END $$;

-- `json`, not `jsonb`: the fields come back in the order in which they were written.
CREATE TABLE IF NOT EXISTS records (
    folder text,   -- "release/users"
    key text,
    value json NOT NULL,
    PRIMARY KEY (folder, key)
);
-- Each index is of one kind of node, which follows from the folder. Who doesn't know that expects
-- few records there, and sorts all players to find the best.
CREATE STATISTICS IF NOT EXISTS records_nodes (dependencies, mcv)
    ON folder, (split_part(folder, '/', 2)) FROM records;
-- Only where it is another's: a backup would hold this up, and with it everybody who plays.
DO $$
DECLARE
    owner regrole := (SELECT datdba FROM pg_database WHERE datname = current_database());
BEGIN
    IF owner <> (SELECT relowner FROM pg_class WHERE oid = 'records'::regclass) THEN
        EXECUTE format('ALTER TABLE records OWNER TO %s', owner);
    END IF;
END $$;

-- Capital letters one by one, as the game knows them: a whole word's rules would differ. An index
-- calls these functions: `public` lets them be found while a backup is restored.
CREATE COLLATION IF NOT EXISTS letters (provider = libc, locale = 'C.UTF-8');

CREATE OR REPLACE FUNCTION lower_letters(word text) RETURNS text
LANGUAGE sql IMMUTABLE PARALLEL SAFE AS $$ SELECT lower(word COLLATE public.letters) $$;

-- What a part of a name is looked for by: all of one, two and three letters next to each other.
CREATE OR REPLACE FUNCTION letter_groups(word text) RETURNS text[]
LANGUAGE sql IMMUTABLE PARALLEL SAFE AS $$
    SELECT array_agg(DISTINCT substr(public.lower_letters(word), place, size))
    FROM generate_series(1, length(word)) place, generate_series(1, 3) size
    WHERE place + size - 1 <= length(word)
$$;
CREATE OR REPLACE FUNCTION searched_groups(part text) RETURNS text[]
LANGUAGE sql IMMUTABLE PARALLEL SAFE AS $$
    SELECT array_agg(substr(part, place, 3))
    FROM generate_series(1, greatest(length(part) - 2, 1)) place
$$;

-- Locks until the transaction ends. Who reads a record in a step has it alone. Who looks through a
-- folder keeps everybody else out of it; of a node, such as all teams' logs, that is the uppermost.
CREATE OR REPLACE FUNCTION lock_record(in_folder text, in_key text) RETURNS void
LANGUAGE plpgsql AS $$
BEGIN
    PERFORM pg_advisory_xact_lock(hashtextextended(in_folder || '/' || in_key, 0));
    PERFORM pg_advisory_xact_lock_shared(hashtextextended(in_folder, 1)),
            pg_advisory_xact_lock_shared(hashtextextended(
                split_part(in_folder, '/', 1) || '/' || split_part(in_folder, '/', 2), 1));
END $$;

CREATE OR REPLACE FUNCTION lock_folder(in_folder text) RETURNS void
LANGUAGE plpgsql AS $$
BEGIN
    PERFORM pg_advisory_xact_lock(hashtextextended(in_folder, 1));
END $$;

-- A statement sees what was committed before it began: so the lock has one of its own.
CREATE OR REPLACE FUNCTION read_alone(in_folder text, in_key text) RETURNS json
LANGUAGE plpgsql AS $$
BEGIN
    PERFORM lock_record(in_folder, in_key);
    RETURN (SELECT value FROM records WHERE folder = in_folder AND key = in_key);
END $$;

-- '' removes the record and all that stands below it. Games are told of it where they listen.
CREATE OR REPLACE FUNCTION write_record(in_folder text, in_key text, in_value text,
                                        is_heard boolean) RETURNS void
LANGUAGE plpgsql AS $$
DECLARE
    below text := in_folder || '/' || in_key;
BEGIN
    PERFORM lock_record(in_folder, in_key);
    IF is_heard THEN
        PERFORM pg_notify('world', below);
    END IF;
    IF in_value <> '' THEN
        -- The game writes these again with the next level: they needn't wait for the disk. A power
        -- cut may take their last second.
        IF split_part(in_folder, '/', 2) IN
            ('users', 'local_users', 'and_users', 'tournament_rank_v2') THEN
            SET LOCAL synchronous_commit = off;
        END IF;
        INSERT INTO records VALUES (in_folder, in_key, in_value::json)
            ON CONFLICT (folder, key) DO UPDATE SET value = excluded.value;
    ELSE
        DELETE FROM records WHERE folder = in_folder AND key = in_key;
        -- '/' and '0' are neighbours: all between them begins with the folder's name.
        PERFORM lock_folder(below);
        PERFORM lock_folder(folder) FROM
            (SELECT DISTINCT folder FROM records
             WHERE folder > below || '/' AND folder < below || '0') AS folders;
        DELETE FROM records WHERE folder = below;
        DELETE FROM records WHERE folder > below || '/' AND folder < below || '0';
    END IF;
END $$;

CREATE OR REPLACE FUNCTION world_roots() RETURNS text[]
LANGUAGE sql IMMUTABLE AS $$ SELECT '{release,debug}'::text[] $$;

-- Removes codes and counters of saved games that count no more. A code lives for five minutes,
-- a counter for a day. Returns how many.
CREATE OR REPLACE FUNCTION tidy_saves(now bigint DEFAULT extract(epoch FROM now())) RETURNS bigint
LANGUAGE plpgsql AS $$
DECLARE
    day constant bigint := 24 * 3600;
    root text;
    removed bigint;
    total bigint := 0;
BEGIN
    FOREACH root IN ARRAY world_roots() LOOP
        DELETE FROM records WHERE folder > root || '/@codes/' AND folder < root || '/@codes0'
            AND (value->>'at')::bigint <= now - 300;
        GET DIAGNOSTICS removed = ROW_COUNT;
        total := total + removed;
        DELETE FROM records WHERE folder > root || '/@limits/' AND folder < root || '/@limits0'
            AND NOT EXISTS (SELECT FROM json_array_elements_text(value) AS time
                WHERE time::bigint > now - day);
        GET DIAGNOSTICS removed = ROW_COUNT;
        total := total + removed;
        DELETE FROM records WHERE folder > root || '/@asked/' AND folder < root || '/@asked0'
            AND value::text::bigint <= now - day;
        GET DIAGNOSTICS removed = ROW_COUNT;
        total := total + removed;
    END LOOP;
    RETURN total;
END $$;

-- The array without what equals `gone`.
CREATE OR REPLACE FUNCTION json_without(list json, gone text) RETURNS json
LANGUAGE sql IMMUTABLE AS $$
    SELECT coalesce(json_agg(item ORDER BY place) FILTER (WHERE item #>> '{}' <> gone), '[]')
    FROM json_array_elements(list) WITH ORDINALITY AS items (item, place)
$$;

-- The record with other values for some of its fields, in their old order.
CREATE OR REPLACE FUNCTION json_changed(record json, changes json) RETURNS json
LANGUAGE sql IMMUTABLE AS $$
    SELECT json_object_agg(name, coalesce(changes->name, value) ORDER BY place)
    FROM json_each(record) WITH ORDINALITY AS fields (name, value, place)
$$;

-- Games once dated the lines of a team's log themselves. What a wrong clock has put ahead of all
-- others is as old as this call. What is said meanwhile is barely ahead of it, and stays.
CREATE OR REPLACE FUNCTION date_logs() RETURNS void
LANGUAGE plpgsql AS $$
DECLARE
    now constant timestamp := clock_timestamp() AT TIME ZONE 'UTC';
    ticks constant bigint := (extract(epoch FROM now) + 62135596800) * 10000000;
    latest constant text := ticks + 600 * 10000000::bigint;   -- Ten minutes ahead.
    root text;
    log text;
BEGIN
    FOREACH root IN ARRAY world_roots() LOOP
        log := root || '/teamLogwork/';
        LOOP
            SELECT folder INTO log FROM records
                WHERE folder > log AND folder < root || '/teamLogwork0' ORDER BY folder LIMIT 1;
            EXIT WHEN log IS NULL;
            CONTINUE WHEN NOT EXISTS (SELECT FROM records WHERE folder = log AND key > latest);
            PERFORM lock_folder(log);
            WITH late AS (DELETE FROM records WHERE folder = log AND key > latest
                RETURNING key, value),
            dated AS (SELECT (ticks + row_number() OVER (ORDER BY key))::text AS id, value FROM late)
            INSERT INTO records SELECT log, id, json_changed(value, json_build_object(
                'id', id, 'dateCreate', to_char(now, 'MM/DD/YYYY HH24:MI:SS'))) FROM dated;
        END LOOP;
    END LOOP;
END $$;

-- All that is kept about one player, for them: SELECT * FROM kept_of('17');
-- Their own records, and those that name them: saved games, teams, words and help there.
CREATE OR REPLACE FUNCTION kept_of(player text)
RETURNS TABLE (folder text, key text, value json) LANGUAGE sql STABLE AS $$
    SELECT folder, key, value FROM records
    WHERE key = player OR position(to_json(player)::text IN value::text) > 0
$$;

-- Takes a player out of the teams: as one who leaves, and as one who asks to come. They may be
-- thousands, and there is no room for as many locks: once it knows them, it has all alone.
CREATE OR REPLACE FUNCTION forget_in_teams(root text, player text) RETURNS void
LANGUAGE plpgsql AS $$
DECLARE
    teams constant text := root || '/teams';
    logs constant text := root || '/teamLogwork';
    named constant text := to_json(player)::text;
    their_teams constant text[] := ARRAY(SELECT key FROM records
        WHERE folder = teams AND position(named IN value::text) > 0);
    their_logs constant text[] := ARRAY(SELECT DISTINCT folder FROM records
        WHERE folder > logs || '/' AND folder < logs || '0' AND position(named IN value::text) > 0);
    found record;
    members json;
BEGIN
    PERFORM lock_folder(logs), lock_folder(teams);
    FOR found IN SELECT key, value FROM records WHERE folder = teams AND key = ANY (their_teams)
    LOOP
        members := json_without(found.value->'userIds', player);
        IF json_array_length(members) = 0 THEN
            DELETE FROM records WHERE folder = logs || '/' || found.key
                OR (folder = teams AND key = found.key);
        ELSE
            UPDATE records SET value = json_changed(found.value, json_build_object(
                'userIds', members,
                'userIdRequestJoin', json_without(found.value->'userIdRequestJoin', player),
                'ownerId', CASE WHEN found.value->>'ownerId' = player THEN members->0
                                ELSE found.value->'ownerId' END))
                WHERE folder = teams AND key = found.key;
        END IF;
    END LOOP;
    PERFORM pg_notify('world', folder || '/' || key) FROM records
        WHERE folder = ANY (their_logs) AND position(named IN value::text) > 0;
    DELETE FROM records WHERE folder = ANY (their_logs) AND value->>'ownerId' = player;
    -- Somebody's request, which the player helped: it keeps the number of helpers.
    UPDATE records SET value = json_changed(value, json_build_object('requestHint',
        json_changed(value->'requestHint', json_build_object('userSupport', (
            SELECT json_agg(CASE WHEN helper = player THEN '' ELSE helper END ORDER BY place)
            FROM json_array_elements_text(value #> '{requestHint,userSupport}')
                WITH ORDINALITY AS helpers (helper, place))))))
        WHERE folder = ANY (their_logs)
            AND position(named IN value #>> '{requestHint,userSupport}') > 0;
END $$;

-- Removes all that is kept about one player, on their request: SELECT forget_player('17');
-- It looks through all teams, logs and saves. Their game has to be gone by then: it would write
-- its player's record again.
CREATE OR REPLACE FUNCTION forget_player(player text, roots text[] DEFAULT world_roots())
RETURNS void LANGUAGE plpgsql
SET deadlock_timeout = '10s'   -- A server's step that is in the way gives way, and runs again.
AS $$
DECLARE
    root text;
    week text;
    proofs text[];
    saves text[];   -- Their keys, made of mail addresses.
BEGIN
    FOREACH root IN ARRAY roots LOOP
        -- What looks through everything comes first, before anybody has to wait.
        -- A save may hold what no text can, such as a zero byte: so it is searched, not read.
        proofs := ARRAY(SELECT key FROM records WHERE folder = root || '/@players/' || player);
        saves := ARRAY(SELECT key FROM records
            WHERE folder IN (root || '/user_save_game_v2', root || '/user_save_game')
                AND position('"user_id":' || to_json(player)::text IN value::text) > 0)
            || ARRAY(SELECT split_part(folder, '/', 3) FROM records
                WHERE folder > root || '/@savers/' AND folder < root || '/@savers0'
                    AND key = ANY (proofs)
                    AND NOT EXISTS (SELECT FROM records AS save
                        WHERE save.folder = root || '/user_save_game_v2'
                            AND save.key = split_part(records.folder, '/', 3)));
        PERFORM forget_in_teams(root, player);

        PERFORM write_record(root || '/users', player, '', false),
                write_record(root || '/and_users', player, '', false);
        DELETE FROM records WHERE key = player AND folder IN (
            SELECT root || '/local_users/' || chr(first) || chr(second)
            FROM generate_series(65, 90) first, generate_series(65, 90) second);

        -- From week to week without a look at their many groups.
        week := root || '/tournament_rank_v2/';
        LOOP
            SELECT substring(folder FROM '^[^/]*/[^/]*/[^/]*') INTO week FROM records
                WHERE folder > week AND folder < root || '/tournament_rank_v20'
                ORDER BY folder LIMIT 1;
            EXIT WHEN week IS NULL;
            DELETE FROM records WHERE key = player AND folder =
                (SELECT week || '/' || value FROM records
                 WHERE folder = week || '/groups' AND key = player);
            DELETE FROM records WHERE key = player AND folder = week || '/groups';
            week := week || '0';
        END LOOP;

        DELETE FROM records WHERE key = ANY (saves)
            AND folder IN (root || '/user_save_game_v2', root || '/user_save_game');
        DELETE FROM records WHERE folder = ANY (
            SELECT root || folder || save
            FROM unnest(saves) save, unnest('{/@savers/,/@codes/}'::text[]) folder);
        DELETE FROM records WHERE folder > root || '/@codes/' AND folder < root || '/@codes0'
            AND key = ANY (proofs);
        DELETE FROM records WHERE folder > root || '/@limits/' AND folder < root || '/@limits0'
            AND string_to_array(key, '/') && (saves || proofs);
        DELETE FROM records WHERE folder > root || '/@asked/' AND folder < root || '/@asked0'
            AND (key = ANY (saves) OR split_part(folder, '/', 3) = ANY (proofs));
        DELETE FROM records WHERE folder IN (root || '/@games', root || '/@own')
            AND key = ANY (proofs);
        DELETE FROM records WHERE folder = root || '/@players/' || player
            OR (folder = root || '/@members' AND key = player);
    END LOOP;
END $$;

COMMIT;

DO $$ BEGIN PERFORM date_logs(); END $$;   -- By itself: until here the server had to wait.
