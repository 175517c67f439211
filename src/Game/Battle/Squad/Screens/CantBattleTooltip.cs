/*
 * Shows the one prepared text that matches a reason and moves the panel to the given position.
 * SetMeUp sets the texts' active states afresh, so a text from an earlier call disappears without
 * a separate reset.
 */
namespace Ironvale.Game.UI;

/// <summary>A panel with one prepared text for each reason why a squad can't fight.</summary>
public sealed class CantBattleTooltip : Behaviour
{
    [Authored] private SceneObject m_ThreeMin = null!;
    [Authored] private SceneObject m_OneNonAbility = null!;
    [Authored] private SceneObject m_NoWater = null!;
    [Authored] private SceneObject m_NoLand = null!;
    [Authored] private SceneObject m_NeedResupply = null!;
    [Authored] private SceneObject m_CantSwim = null!;

    public void SetMeUp(Vector2 position, CantBattleReason reason)
    {
        UIZoopAnimation.StartZoop(Object, true);
        // LandLocked, for example, leaves m_NoWater as the one active text. None matches nothing,
        // so all texts go off and the panel keeps its old position.
        m_ThreeMin.Active = reason == CantBattleReason.TooFewUnits;
        m_OneNonAbility.Active = reason == CantBattleReason.MissingMainUnit;
        m_NoWater.Active = reason == CantBattleReason.LandLocked;
        m_NoLand.Active = reason == CantBattleReason.SeaLegs;
        m_NeedResupply.Active = reason == CantBattleReason.NeedResupply;
        m_CantSwim.Active = reason == CantBattleReason.LeadersCantSwim;
        if (reason != CantBattleReason.None)
            ((RectTransform)Transform).AnchoredPosition = position;
    }
}
