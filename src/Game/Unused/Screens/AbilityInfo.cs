namespace Ironvale.Game;

/// <summary>Shows the description of an ability or spell.</summary>
/// <remarks>Unused: without a caller; the unit room lists abilities as buttons.</remarks>
public sealed class AbilityInfo : Behaviour
{
    [Authored] public Image? IconImage { get; private set; }
    [Authored] public Text? NameText { get; private set; }
    [Authored] public Text? Description { get; private set; }

    public void Initialize(SpellData spell) => Show(spell);

    public void Initialize(AbilityData ability) => Show(ability);

    private void Show(CardData row)
    {
        IconImage!.Sprite = SpriteLoader.GetImage(row.m_CoreID);
        LocUtil.AssignText(NameText, row.GetTextName());
        LocUtil.AssignText(Description, row.GetTextDescription());
    }
}
