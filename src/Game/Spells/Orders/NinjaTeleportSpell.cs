/*
 * Settles where the hero can stand near the cast point, moves him there within the same call, and
 * leaves the slashing to his OmniSlashAction2. OnBegin makes its checks before it touches the
 * hero, so a refused cast leaves him where he was. The action is requested last, when he already
 * stands in the new place.
 */
namespace Ironvale.Game;

/// <summary>The hero jumps to a point at once and slashes the people around it.</summary>
public sealed class NinjaTeleportSpell : HeroMoveSpell
{
    private const float SEARCH_RADIUS = 20;
    private const float LINE_SECONDS = 0.5f;

    public Template? m_TeleportFXPrefab;
    public Template? m_TeleportLinePrefab;
    public float t_AtkRadius = 2;
    public float t_AtkDmg = 2;
    public int t_Hits = 7;

    public List<Unit> GetTargets(Vector3 position)
    {
        UnitQuery query = QueryArea(position, t_AtkRadius);
        query.IsHumanoid();
        return query.Query();
    }

    public override bool IsWastedAt(Vector3 position) => GetTargets(position).Count == 0;

    protected override bool OnBegin()
    {
        if (!SnapToDropZone(GetUnitID()) || Leader is not { } leader)
            return false;
        Vector2 center = Util.Vector3To2(Transform.Position);
        if (!CombatDestinationFind.FindPosition(leader, center, 0, SEARCH_RADIUS, 360, nearToFar: true, out Vector2 place))
        {
            Log.Error("NinjaTeleportSpell.OnBegin() Cannot find tile to teleport to");
            return false;
        }

        // Moved before the waste check and the jump, so both go by the landing place, which may
        // lie away from the point the player chose.
        Transform.Position = HeightManager.AdjustPosition(Util.Vector2To3(place, 0));
        if (IsWasted())
            return false;

        Teleport(leader);
        if (leader.GetAction<OmniSlashAction2>() is { } slash)
        {
            slash.SetUp(t_AtkRadius, t_AtkDmg, t_Hits);
            if (slash.CanDoAction(null))
                slash.Request();
        }

        // The jump has already happened, so the cast counts even if the slashing action is missing
        // or cannot run.
        return true;
    }

    private void Teleport(Unit leader)
    {
        Vector3 height = Vector3.UnitY * leader.GetExtents().Y;
        // Both ends are worked out before the hero moves, while his position is still the old one.
        Vector3[] ends = [leader.GetPosition() + height, Transform.Position + height];
        foreach (Vector3 end in ends)
            FXManager.Spawn(m_TeleportFXPrefab, end, Quaternion.Identity, null, autoLifetime: true);
        if (m_TeleportLinePrefab != null && World.Copy(m_TeleportLinePrefab).Get<LineRenderer>() is { } line)
        {
            line.Points = [.. ends];
            World.Destroy(line.Object, LINE_SECONDS);
        }

        // Otherwise its end would put him back beside the wreck.
        leader.GetAction<ExitVehicleAction2>()?.Reset();
        leader.GetPathing()?.StopMoving();
        leader.Transform.Position = Transform.Position;
        leader.GetTargeting()?.ForgetCutOff();
        leader.GetTargeting()?.ClearTarget();
        leader.GetTargetable().StopTargetingMe();
        leader.ResetAI(UnitProcess.Priority.Highest);
    }
}
