-- Indexes for the cascading deletes; without them, deleting an account would scan each of these tables.
create index if not exists link_owner on link (userid);
create index if not exists replay_attacker on replay (attacker);
create index if not exists join_request_asker on join_request (userid);
create index if not exists donation_asker on donation (userid);
create index if not exists mail_read_reader on mail_read (userid);
create index if not exists event_score_owner on event_score (userid);
