using Ironvale.ContentBuild.Models.Cast;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Images;

/// <summary>How the crew stands on the page of a battle's result. Nobody reaches over a neighbour.</summary>
internal static class CrewPoses
{
    private const string WILD = "people_winners", PROUD = "people_winners_proud", SHY = "people_winners_shy", TIRED = "people_winners_tired";

    private static readonly Vector3 s_High = V(.17f, .33f, .12f), s_Beside = V(.19f, .10f, .15f), s_Fist = V(.15f, .42f, .08f);
    private static readonly Vector3 s_Hip = V(.07f, -.21f, .08f), s_Wave = V(.20f, .20f, .14f), s_Salute = V(-.03f, .33f, .20f);
    private static readonly Vector3 s_Heart = V(-.12f, -.11f, .20f);

    /// <summary>At rest: on the outer side, and beside the thigh.</summary>
    private static readonly Vector3 s_Low = V(.13f, -.13f, .16f), s_Hanging = V(.05f, -.27f, .05f);

    /// <summary>High above the shoulder, with a towel.</summary>
    private static readonly Vector3 s_Towel = V(.12f, .45f, .06f);

    /// <summary>Before the chest, at the end of a towel.</summary>
    private static readonly Vector3 s_Drying = V(-.07f, -.19f, .27f);

    /// <summary>Before their own belly.</summary>
    private static readonly Vector3 s_Shield = V(-.17f, -.20f, .28f);

    /// <summary>Beside the body and turned away, so that a door hides neither their own face nor that of a neighbour.</summary>
    private static readonly Vector3 s_Door = V(-.01f, -.16f, .25f), s_DoorTurn = V(0, 40, 0);

    private static readonly Vector3 s_Up = V(-78, 0, 0), s_Down = V(172, 0, 8);

    private static readonly CrewPose
        s_Wild = new(WILD, new Posture(s_High, s_Fist)),
        s_Proud = new(PROUD, new Posture(s_High, s_Hip)),
        s_Friendly = new(SHY, new Posture(s_Beside, s_Wave)),
        s_Correct = new(PROUD, new Posture(s_Beside, s_Salute)),
        s_Armed = new(PROUD, new Posture(V(-.02f, -.18f, .24f), V(-.07f, 0, .27f)) { HoldsTogether = true });

    /// <summary>In the manner of their trade.</summary>
    private static readonly Dictionary<string, CrewPose> s_Cheers = new()
    {
        ["Hero_Grannik"] = new(PROUD, new Posture(s_Beside, s_Hip) { LeftGrip = s_Up }),
        ["Hero_Wenna"] = s_Friendly,
        ["Hero_Plumb"] = s_Correct,
        ["Hero_Vessaline"] = new(PROUD, new Posture(s_Beside, s_Hip)),
        ["Hero_Adjuster"] = new(WILD, new Posture(s_High, s_Fist) { LeftGrip = V(0, 0, 6) }),
        ["Hero_Bailiff"] = new(PROUD, new Posture(s_High, s_Door) { LeftGrip = s_DoorTurn }),
        ["Troop_Bosun"] = new(PROUD, new Posture(s_High, s_Shield)),
        ["Troop_Warrantor"] = new(PROUD, new Posture(V(.15f, .0f, .18f), s_Shield)),
        ["Troop_Signaller"] = new(WILD, new Posture(s_High, s_Fist) { LeftGrip = V(0, 180, 0) }),
        ["Troop_Opener"] = new(PROUD, new Posture(s_Beside, s_Hip) { LeftGrip = s_Down }),
        ["Troop_Surveyor"] = s_Correct,
        ["Troop_SkarnTrooper"] = s_Correct,
        ["Troop_Patcher"] = s_Friendly,
        ["Troop_Auditor"] = new(SHY, new Posture(s_Beside, s_Heart)),
        ["Troop_Sealer"] = s_Proud,
        ["Troop_Lineman"] = s_Proud,
        ["Troop_Footing"] = s_Armed,
        ["Troop_Stapler"] = s_Armed,
    };

    /// <summary>In a group that has its picture taken.</summary>
    private static readonly Dictionary<string, CrewPose> s_Groups = new()
    {
        ["Hero_Grannik"] = new(PROUD, new Posture(s_Low, s_Hip) { LeftGrip = s_Up }),
        ["Hero_Ottoline"] = new(SHY, new Posture(s_Beside, s_Wave)),
        ["Hero_Plumb"] = new(PROUD, new Posture(s_Low, s_Salute)),
        ["Hero_Wenna"] = new(SHY, new Posture(s_Low, s_Heart)),
        ["Hero_Vessaline"] = new(PROUD, new Posture(s_Beside, s_Hip)),
        ["Hero_Adjuster"] = new(PROUD, new Posture(s_Low, s_Hip) { LeftGrip = s_Down }),
        ["Hero_Interlude"] = new(SHY, new Posture(s_Beside, s_Heart)),
        ["Hero_Bailiff"] = new(PROUD, new Posture(V(-.02f, -.24f, .20f))),
        ["Troop_Deckhand"] = new(SHY, new Posture(s_Low, s_Wave)),
        ["Troop_Bosun"] = new(PROUD, new Posture(s_Low, s_Shield)),
        ["Troop_SkarnTrooper"] = new(PROUD, new Posture(s_Low, s_Salute)),
        ["Troop_Warrantor"] = new(SHY, new Posture(s_Wave, V(.06f, -.24f, .22f))),
        ["Troop_Stapler"] = s_Armed,
    };

    /// <summary>Whose left hand is never free: where it is at rest, and how it holds what is in it.</summary>
    private static readonly Dictionary<string, (Vector3? Hand, Vector3? Grip)> s_Laden = new()
    {
        ["Hero_Grannik"] = (s_Hip, s_Up),
        ["Hero_Adjuster"] = (s_Hip, s_Down),
        ["Hero_Bailiff"] = (s_Door, s_DoorTurn),
        ["Troop_Auditor"] = (null, null),
        ["Troop_Bosun"] = (s_Shield, null),
        ["Troop_Opener"] = (s_Hip, s_Down),
        ["Troop_Signaller"] = (s_Fist, V(0, 180, 0)),
        ["Troop_Warrantor"] = (s_Shield, null),
    };

    /// <summary>After a full victory.</summary>
    public static CrewPose GetCheer(string unit) => s_Cheers.GetValueOrDefault(unit, s_Wild);

    public static CrewPose GetGroup(string unit) => s_Groups.GetValueOrDefault(unit, s_Proud);

    /// <summary>After a narrow one: content that it is over, with a hand at the forehead.</summary>
    public static CrewPose GetRelief(string unit) => new(TIRED, Rest(unit, s_Salute) with { IsContent = true });

    /// <summary>After a narrow victory in which they were beaten: content, with a towel around the neck.</summary>
    public static CrewPose GetDrying(string unit) =>
        new(TIRED, Rest(unit, s_Drying) with { Towel = TowelUse.Neck, IsWorn = false, IsContent = true });

    /// <summary>
    /// After a full victory in which they were beaten: they cheer like the others, and wave their towels instead of their weapons if a hand is free.
    /// </summary>
    public static CrewPose GetWetCheer(string unit)
    {
        CrewPose cheer = GetCheer(unit);
        return cheer with
        {
            Posture = cheer.Posture.HoldsTogether ? cheer.Posture with { Towel = TowelUse.Neck }
                : s_Laden.ContainsKey(unit) ? cheer.Posture with { Right = s_Low, Towel = TowelUse.Neck }
                : new Posture(s_Low, s_Towel) { Towel = TowelUse.Flag },
        };
    }

    public static CrewPose GetDefeat(string unit) => new("people_beaten", Rest(unit, s_Hanging));

    /// <param name="free">The place of the left hand if it has nothing to hold.</param>
    private static Posture Rest(string unit, Vector3 free)
    {
        Posture cheer = GetCheer(unit).Posture;
        if (cheer.HoldsTogether)
            return cheer with { IsWorn = true };
        (Vector3? hand, Vector3? grip) = s_Laden.GetValueOrDefault(unit, (free, null));
        return new Posture(s_Low, hand) { LeftGrip = grip, IsWorn = true };
    }
}
