-- Test data: a family's database from before schema migrations were counted. Every later version must be able to open it.
CREATE TABLE families (id INTEGER PRIMARY KEY, guid TEXT NOT NULL UNIQUE, created TEXT NOT NULL);
CREATE TABLE children (id INTEGER PRIMARY KEY, family INTEGER NOT NULL REFERENCES families ON DELETE CASCADE, guid TEXT NOT NULL UNIQUE, created TEXT NOT NULL);
CREATE TABLE tokens (token TEXT PRIMARY KEY, family INTEGER NOT NULL REFERENCES families ON DELETE CASCADE, child INTEGER REFERENCES children ON DELETE CASCADE, issued TEXT NOT NULL, replaced INTEGER NOT NULL DEFAULT 0);
CREATE TABLE replies (token TEXT NOT NULL, ticks TEXT NOT NULL, signature TEXT NOT NULL, body TEXT NOT NULL, at TEXT NOT NULL, PRIMARY KEY (token, ticks, signature)) WITHOUT ROWID;
CREATE TABLE accounts (family INTEGER PRIMARY KEY REFERENCES families ON DELETE CASCADE, email TEXT UNIQUE COLLATE NOCASE, hash TEXT,
    spare TEXT, spare_until TEXT, first TEXT, last TEXT, locale TEXT, guest TEXT UNIQUE, agreed TEXT, mails INTEGER NOT NULL DEFAULT 0);
CREATE TABLE players (child INTEGER PRIMARY KEY REFERENCES children ON DELETE CASCADE, name TEXT NOT NULL, first TEXT, last TEXT, birth TEXT, gender INTEGER NOT NULL DEFAULT 0, age INTEGER);
CREATE TABLE attempts (kind TEXT NOT NULL, name TEXT NOT NULL, at TEXT NOT NULL);
CREATE TABLE answers (owner TEXT NOT NULL, question INTEGER NOT NULL, answer INTEGER NOT NULL, PRIMARY KEY (owner, question)) WITHOUT ROWID;
CREATE TRIGGER answers_of_child AFTER DELETE ON children BEGIN DELETE FROM answers WHERE owner = old.guid; END;
CREATE TABLE pairs (owner TEXT NOT NULL, record INTEGER NOT NULL, key TEXT NOT NULL, value TEXT, changed TEXT NOT NULL, PRIMARY KEY (owner, record, key)) WITHOUT ROWID;
CREATE TRIGGER pairs_of_child AFTER DELETE ON children BEGIN DELETE FROM pairs WHERE owner = old.guid; END;
CREATE TRIGGER pairs_of_family AFTER DELETE ON families BEGIN DELETE FROM pairs WHERE owner = old.guid; END;
CREATE TABLE lessons (child INTEGER NOT NULL REFERENCES children ON DELETE CASCADE, activity INTEGER NOT NULL, lesson INTEGER NOT NULL,
    skill TEXT, level INTEGER, part INTEGER, questions INTEGER, status INTEGER, mastered INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (child, activity, lesson)) WITHOUT ROWID;
INSERT INTO families VALUES (1, '8ab3602a-32b2-42ca-b42c-cc4e179d27c9', '2026-12-23T07:42:43.6967885Z');
INSERT INTO children VALUES (1, 1, '28422a76-c3f8-4ba2-bd5f-a05df1ad06c7', '2026-12-23T07:42:43.7016923Z');
INSERT INTO accounts (family, guest, locale, agreed) VALUES (1, 'device 1', 'en-US', '2026-12-23T07:42:43.7003574Z');
INSERT INTO players (child, name) VALUES (1, 'Lina');
INSERT INTO pairs VALUES ('28422a76-c3f8-4ba2-bd5f-a05df1ad06c7', 1, 'star', '3', '2026-12-23T07:42:43.8009492Z');
