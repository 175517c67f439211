/*
 * Checks that replays keep their wire format and that recorded movement plays back where it
 * happened. RecordMove watches a transform and writes moves to the replay under the unit's id;
 * ReplayDataMovePlayer reads that list and computes the position at a tick. The movement tests
 * drive the recorder by hand, without the host, so they set how often it samples.
 */
namespace Ironvale.Game.Tests;

public sealed class ReplayTests : GameTest
{
    /// <summary>As another device writes it; white space aside, it must come back unchanged.</summary>
    private const string WIRE_FORMAT = """
        { "InitData": {
            "m_Cards": [ { "ID": 11, "Rank": 2, "Source": 1 } ], "m_LeaderID": 11, "m_GarrisonHeroID": -1, "m_GarrisonAirUnitID": 12,
            "m_SpellIDs": [ 21 ], "m_LeaderSpellIDs": [], "m_SkipPreBattle": false, "m_IsPvp": true, "m_IsChallenge": false,
            "m_PvpOpponentID": "abc", "m_TextName": "Defender", "m_AttackerName": "Attacker", "m_BattleTime": 84.25, "m_PvpMatchID": 5,
            "m_EnemyMapName": "Level01", "m_NodeID": "N1", "m_PveDataID": "", "m_PveBaseName": "",
            "m_Currency": [ 0, 0, 0, 0, 0, 0, 700, 300, 0, 0, 0, 0, 0, 0, 0, 0 ], "m_CampaignHero": "",
            "m_OpponentData": { "m_Buildings": [ { "InstanceID": 3, "DataID": 31, "X": 1.5, "Z": -2.0 } ], "m_UnlockedUnits": [],
              "m_BaseExtraData": null, "m_AreasUnlocked": 1, "m_HQLevel": 4, "m_Trophies": 90 },
            "m_TrophiesWon": 28, "m_MapFaction": 2 },
          "SpawnEvents": [ { "UnitID": 11, "SquadID": -1, "Rank": 2, "Team": 1,
            "Position": { "PositionX": 4.0, "PositionZ": 5.0, "RotationY": 180.0 }, "InstanceID": -1, "Frame": 7 } ],
          "HitEvents": { "3": [ { "Hit": { "info": { "deltaHP": -30.0, "impactType": 1, "m_SingleTargetActionOnHit": false },
            "deltaHealth": -20.0, "deltaArmor": -10.0, "deathBlow": true, "results": 4, "giverID": -1, "takerID": 3 },
            "InstanceID": 3, "Frame": 90 } ] },
          "ProcessEvents": { "-1": [
            { "TargetID": 3, "ProcessIndex": 4, "PilotParams": { "RideID": -2, "AttachPointIndex": 0, "DropIn": true }, "InstanceID": -1, "Frame": 8 },
            { "TargetID": 0, "ProcessIndex": -1, "PilotParams": null, "InstanceID": -1, "Frame": 95 } ] },
          "SpellEvents": [ { "SpellDataID": 21, "Position": { "PositionX": 1.0, "PositionZ": 2.0, "RotationY": 0.0 }, "InstanceID": 2, "Frame": 60 } ],
          "MoveEvents": { "-1": { "StartPosition": { "PositionX": 4.0, "PositionZ": 5.0, "RotationY": 180.0 },
            "List": [ { "Direction": 90.0, "Distance": 3.0, "StartTime": 9, "Duration": 60 } ], "Count": 1 } } }
        """;

    /// <summary>
    /// A round trip compared as text, so the order of the fields and the form of numbers such as
    /// 4.0 count too. White space is removed everywhere, which works as long as no string in the
    /// sample contains any.
    /// </summary>
    [Fact]
    public void A_replay_is_read_and_written_in_the_wire_format() =>
        Assert.Equal(string.Concat(WIRE_FORMAT.Where(static c => !char.IsWhiteSpace(c))), Json.Write(Json.Read<ReplayData>(WIRE_FORMAT)));

    /// <summary>Samples come more or less often than ticks, depending on the frame rate and on slow motion.</summary>
    [Theory]
    [InlineData(1.0)]
    [InlineData(2.0)]
    [InlineData(0.1)]
    public void A_recorded_path_is_played_back_where_it_was_walked(double ticksPerSample)
    {
        const int TICKS = 600;
        Transform walker = World.Create("Walker").Transform;
        var replay = new ReplayData();
        var recorder = new RecordMove(1, walker, replay);
        // With 0.1 the recorder gets about ten samples with the same whole tick, with 2 it misses
        // every other tick.
        for (double tick = 0; tick <= TICKS; tick += ticksPerSample)
        {
            walker.Position = PathAt(tick);
            recorder.Update((int)tick);
        }

        var player = new ReplayDataMovePlayer(1, replay.MoveEvents[1]);
        // Heights are left out of the comparison; on the ground the error may be 20 cm.
        Assert.All(Enumerable.Range(0, TICKS), tick => Assert.InRange(Core.Util.DistanceXZ(player.CalculatePosition(tick), PathAt(tick)), 0, 0.2f));
        // The path must be stored as a few moves, not as samples: the lower bound covers the
        // straight parts, the upper one leaves room for the pieces of the arc.
        Assert.InRange(replay.MoveEvents[1].Count, 3, 15);

        // Stands, walks 5 m straight, climbing out of the sea at first, 2 m back and 2 m forth, turns through half a circle, stands.
        static Vector3 PathAt(double tick)
        {
            // Zero for the first 60 ticks, then growing evenly.
            float walked = (float)Math.Max(tick - 60, 0) * 3 * Time.TICK;
            // An arc of radius 4 that starts after 9 metres and lasts for 4 * pi, about 12.6
            // metres.
            float angle = Math.Clamp((walked - 9) / 4, 0, MathF.PI);
            float height = HeightManager.WATER_HEIGHT * MathF.Max(1 - (walked / 2), 0);
            // Walked 5 gives 5, walked 7 gives 3 and walked 9 gives 5 again, so the turns join
            // without a jump. After that it stays at 5 and the arc takes over.
            float straight = walked < 5 ? walked : 3 + MathF.Abs(MathF.Min(walked, 9) - 7);
            // The arc runs around (3, 7), from z = 3 to z = 11.
            return new Vector3(-2 + straight + (4 * MathF.Sin(angle)), height, 7 - (4 * MathF.Cos(angle)));
        }
    }

    /// <summary>As that of a hero on a boat that turns.</summary>
    [Fact]
    public void The_next_move_makes_up_for_a_drift_too_slow_to_be_recorded()
    {
        // The drift is long enough to add up to 900 times the threshold, though no single tick
        // reaches it.
        const int DRIFTING = 1000, WALKING = 60;
        Transform rider = World.Create("Rider").Transform;
        var replay = new ReplayData();
        var recorder = new RecordMove(1, rider, replay);
        for (int tick = 0; tick <= DRIFTING + WALKING; tick++)
        {
            // Afterwards 5 cm a tick, which is meant to be recorded as a move.
            rider.Position += new Vector3(tick < DRIFTING ? RecordMove.MOVE_THRESHOLD * .9f : .05f, 0, 0);
            recorder.Update(tick);
        }

        // The rider is still walking, so the last move has to be written out before the list is
        // played.
        recorder.WriteMoveToList(DRIFTING + WALKING);
        // The end must fit to a centimetre, which fails if the drift before the move is lost.
        Assert.Equal(rider.Position.X, new ReplayDataMovePlayer(1, replay.MoveEvents[1]).CalculatePosition(DRIFTING + WALKING).X, .01);
    }
}
