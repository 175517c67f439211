namespace Ironvale.Game;

/// <summary>What can be dragged where on the squad screen: a drop is possible where both sides share a category.</summary>
public sealed partial class PreBattleManager
{
    public const float DRAG_PRESS_TIME = .5f;
    public const string HERO_DRAG_FROM_CATEGORY = "SQUAD_SELECT_HERO_FROM";
    public const string UNIT_DRAG_FROM_CATEGORY = "SQUAD_SELECT_UNIT_FROM";
    public const string SPELL_DRAG_FROM_CATEGORY = "SQUAD_SELECT_SPELL_FROM";
    public const string HERO_DRAG_TO_CATEGORY = "SQUAD_SELECT_HERO_TO";
    public const string UNIT_DRAG_TO_CATEGORY = "SQUAD_SELECT_UNIT_TO";
    public const string SPELL_DRAG_TO_CATEGORY = "SQUAD_SELECT_SPELL_TO";

    /// <summary>The categories of a card that is dragged from the collection.</summary>
    public static string[] GetDragFromCategories(IRosterItem? card) => card switch
    {
        RosterSpell => [SPELL_DRAG_FROM_CATEGORY],
        RosterUnit => card.IsLeader() ? [UNIT_DRAG_FROM_CATEGORY, HERO_DRAG_FROM_CATEGORY] : [UNIT_DRAG_FROM_CATEGORY],
        _ => [],
    };

    /// <summary>The categories of a card that is dragged out of a slot.</summary>
    public static string[] GetDragToCategories(IRosterItem? card) => card switch
    {
        RosterSpell => [SPELL_DRAG_TO_CATEGORY],
        RosterUnit => card.IsLeader() ? [UNIT_DRAG_TO_CATEGORY, HERO_DRAG_TO_CATEGORY] : [UNIT_DRAG_TO_CATEGORY],
        _ => [],
    };
}
