namespace Ironvale.Game;

/// <summary>Takes over a battle unit's model, so that a skit can move it. The unit itself is hidden.</summary>
public sealed class SkitDouble : Behaviour
{
    /// <summary>The core name of the unit's card.</summary>
    [Authored] private UnitID m_Card = new();

    protected override void WhenCreated()
    {
        if (UnitManager.Get()!.GetUnitList().FirstOrDefault(unit => unit?.GetData().GetCoreID() == m_Card.GetID()) is not { } original)
            return;
        World.Copy(UnitLoader.Get()!.GetModelPrefab(original.GetData().m_ID)!, Transform);
        Util.SetVisible(original.Object, false);

        // The end of a death animation would end the battle, or remove the unit, in the middle of the skit.
        if (original.GetHealth().IsDead())
            original.GetAnimator()?.Enabled = false;
    }
}
