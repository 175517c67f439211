namespace Ironvale.Game;

/// <summary>Shows a card's name, rarity and role, and where it can be deployed.</summary>
public sealed class UnitBasicInfoPanel : Behaviour
{
    [Authored] public Text? NameText { get; private set; }
    [Authored] public Image? RarityBackground { get; private set; }
    [Authored] public Text? RarityText { get; private set; }
    [Authored] public Text? RoleText { get; private set; }
    [Authored] public Image? ElementLand { get; private set; }
    [Authored] public Image? ElementWater { get; private set; }
    [Authored] public Image? ElementAir { get; private set; }
    [Authored] public Image? ElementSpell { get; private set; }

    public void Initialize(IRosterItem card) => Initialize(card.GetSquadData());

    public void Initialize(CardData row)
    {
        LocUtil.AssignText(NameText, LocUtil.LocalizeUpper(row.m_TextName));
        LocUtil.LocalizeAndAssignText(RarityText, row.m_Rarity);
        RarityBackground!.Color = UI.Util.GetRarityColor(row.m_Rarity);
        if (SoldierDB.Get(row.m_ID) is { } soldier)
            Show(soldier.m_Class, soldier.m_DeployElement, isSpell: false);
        else if (SpellDB.Get(row.m_ID) is { } spell)
            Show(spell.m_Role, MovementElement.Unassigned, isSpell: true);
    }

    private void Show(Enum role, MovementElement element, bool isSpell)
    {
        LocUtil.LocalizeAndAssignText(RoleText, role);
        ElementLand!.Object.Active = element == MovementElement.Land;
        ElementWater!.Object.Active = element == MovementElement.Sea;
        // Flyers can be deployed anywhere.
        ElementAir!.Object.Active = element == MovementElement.Both;
        ElementSpell!.Object.Active = isSpell;
    }
}
