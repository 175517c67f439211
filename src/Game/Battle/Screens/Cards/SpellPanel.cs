/*
 * Ties a spell card to the hero's life as well as to its cooldown. HasLeader asks UnitManager
 * again at every call, so CanDo, the obstacle text, the cooldown fill and the spent look set in
 * OnUpdate follow a hero's death without any event. The background shows until Initialize puts the
 * icon in its place, and afterwards during a drag.
 */
namespace Ironvale.Game.UI;

/// <summary>The card of a hero's spell: it has no charges and works only while the hero lives.</summary>
public sealed class SpellPanel : BaseSpellPanel
{
    [Authored] private SceneObject m_Background = null!;

    private static bool HasLeader => UnitManager.Get()?.GetLeader() != null;

    public override bool CanDo() => GetSpell() is { } spell && !spell.OnCooldown() && HasLeader;

    public override void Initialize(BaseSpell spell)
    {
        base.Initialize(spell);
        MainIcon.Sprite = SpriteLoader.GetImage(spell.GetData().GetCoreID());
        MainIcon.Object.Active = true;
        m_Background.Active = false;
        Face.SetName(spell.GetData().GetTextName());
    }

    /// <summary>
    /// Without a hero this reason wins over whatever the base would report.
    /// </summary>
    protected override string? GetObstacle() => HasLeader ? base.GetObstacle() : "Text_Battle_NoHero";

    /// <summary>
    /// Null while there is no hero, even if the spell is still cooling down.
    /// </summary>
    protected override float? GetMissingShare(BaseSpell spell) =>
        HasLeader && spell.OnCooldown() ? BraskUtil.PercentToBarFill(spell.CooldownPercent()) : null;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        ShowSpent(!HasLeader);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        MainIcon.Object.Active = false;
        m_Background.Active = true;
    }

    protected override void OnUse(Vector3 worldPosition, bool force)
    {
        if (GetSpell() is { } spell)
            BattleStats.LeaderSpellUsed(spell.GetData().GetID());
        base.OnUse(worldPosition, force);
    }

    protected override void OnDragStarted()
    {
        m_Background.Active = true;
        base.OnDragStarted();
    }

    protected override void OnDragEnded()
    {
        m_Background.Active = false;
        base.OnDragEnded();
    }
}
