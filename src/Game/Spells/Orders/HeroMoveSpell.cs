namespace Ironvale.Game;

/// <summary>An order that takes the hero somewhere; its card is dragged like the hero's own.</summary>
public abstract class HeroMoveSpell : HeroOrderSpell
{
    private SoldierData? m_LeaderData;

    public override int GetUnitID() => m_LeaderData?.GetID() ?? CardData.INVALID_ID;

    public override Vector2 GetExtents() => new(m_LeaderData?.m_GridSize ?? 1);

    protected override void OnInit()
    {
        m_LeaderData = SoldierDB.Get(BattleInitData.Get().GetLeader());
        DeployFreely(m_LeaderData?.m_DeployElement ?? MovementElement.Land);
    }
}
