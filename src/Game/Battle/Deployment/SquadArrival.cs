using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>
/// Shows where a squad comes from: near the shore its members jump off a barge, inland they drop in. Only their models move, so they fight
/// no later.
/// </summary>
public sealed class SquadArrival : Behaviour
{
    public const float JUMP_SECONDS = .3f;

    /// <summary>Seconds that a drop takes, which the clips of hanging soldiers know, too.</summary>
    public const float DROP_SECONDS = .56f;

    private const int SEARCH_DIRECTIONS = 16;

    /// <summary>Metres that a jump from the barge can reach.</summary>
    private const float JUMP_REACH = 9;
    private const float SEARCH_STEP = .5f;

    /// <summary>From the waterline to the middle of the barge.</summary>
    private const float OFFSHORE = 1.6f;

    /// <summary>Half the width of the barge.</summary>
    private const float BEAM = .9f;

    /// <summary>From the middle of the barge to its ramp.</summary>
    private const float BOW = 1.5f;

    private const float DROP_HEIGHT = 4.5f;

    /// <summary>The members of a squad jump one after the other in these ways, and then in the usual one.</summary>
    private static readonly NameHash[] s_Ways = ["Curled", "Striding"];

    /// <summary>They take turns in these when they drop in.</summary>
    private static readonly NameHash[] s_WaysDown = ["Hanging", "Kicking", "Dangling"];

    private static SquadArrival? s_Singleton;

    [Authored] private Template? m_BraskBarge;
    [Authored] private Template? m_SkarnBarge;
    [Authored] private Template[] m_BraskCanopies = [];
    [Authored] private Template[] m_SkarnCanopies = [];

    public static SquadArrival? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public void Show(Unit[] squad)
    {
        if (squad[0].GetData() is not SoldierData { m_DeployElement: MovementElement.Land } card)
            return;
        Vector3 landing = squad[0].GetPosition();
        if (FindWater(landing) is { } barge)
            Ship(squad, card.m_Faction == Faction.Brask ? m_BraskBarge : m_SkarnBarge, barge);
        else
            Drop(squad, card.m_Faction == Faction.Brask ? m_BraskCanopies : m_SkarnCanopies);
    }

    protected override void WhenCreated() => s_Singleton = this;

    private static void Ship(Unit[] squad, Template? barge, Vector3 place)
    {
        FXManager.Spawn(barge, place, Util.XZLookRotation(squad[0].GetPosition() - place), null, autoLifetime: true);
        for (int i = 0; i < squad.Length; i++)
        {
            if (i % (s_Ways.Length + 1) is var way && way < s_Ways.Length)
                squad[i].GetAnimator()?.SetBool(s_Ways[way], true);
            Jump(squad[i], place + Vector3.UnitY, JUMP_SECONDS);
        }
    }

    private static void Drop(Unit[] squad, Template[] canopies)
    {
        for (int i = 0; i < squad.Length; i++)
        {
            squad[i].GetAnimator()?.SetBool(s_WaysDown[i % s_WaysDown.Length], true);
            Jump(squad[i], squad[i].GetPosition() + Vector3.UnitY * (DROP_HEIGHT + i % 2), DROP_SECONDS);
            if (canopies.Length > 0 && squad[i].GetAnimator()?.Transform.FindDeep(FigureHead.JOINT) is { } head)
                FXManager.Spawn(canopies[i % canopies.Length], head, child: true, autoLifetime: true, squad[i]);
        }
    }

    private static void Jump(Unit member, Vector3 from, float seconds)
    {
        if (member.GetAnimator() is not { } animator)
            return;
        RootRetargetingBehaviour model = animator.Get<RootRetargetingBehaviour>() ?? animator.Object.Add<RootRetargetingBehaviour>();
        model.Transform.Position = from;
        model.SetUp(model.Transform.Parent, 0, Vector3.Zero, seconds);
        member.Get<FigureLook>()?.Land(seconds);
    }

    /// <summary>Returns the nearest place for the barge, or null inland.</summary>
    private static Vector3? FindWater(Vector3 landing)
    {
        for (float reach = 0; reach <= JUMP_REACH; reach += SEARCH_STEP)
        {
            for (int i = 0; i < SEARCH_DIRECTIONS; i++)
            {
                float yaw = i * 360f / SEARCH_DIRECTIONS;
                var way = new Vector3(Util.Sin(yaw), 0, Util.Cos(yaw));
                Vector3 place = landing + way * (reach + OFFSHORE);
                if (Shore.IsPointOnWater(landing + way * reach) && IsOpen(place, way))
                    return place with { Y = HeightManager.WATER_HEIGHT };
            }
        }

        return null;
    }

    /// <summary>The barge needs water without rocks below and behind it, to leave; a pond is too small.</summary>
    private static bool IsOpen(Vector3 place, Vector3 outward)
    {
        if (HomeIsland.Current?.HasRock(place - outward * BOW, BEAM) == true)
            return false;
        for (float metres = 0; metres <= LandingBarge.RETREAT; metres += BEAM)
        {
            if (!Prop.IsOpenWater(place + outward * metres, BEAM))
                return false;
        }

        return true;
    }
}
