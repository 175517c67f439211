namespace Ironvale.Game;

/// <summary>Shows how many cards of one rarity a crate is sure to hold.</summary>
public sealed class MinimumContentsField : Behaviour
{
    [Authored] public Text? MinimumText { get; private set; }
    [Authored] public Text? RarityText { get; private set; }
    [Authored] public Image? Mark { get; private set; }

    public void Initialize(Rarity rarity, MinMax range)
    {
        Object.Active = true;
        Mark!.Sprite = Sprites.Find($"Mark_{rarity}");
        RarityText!.Color = UI.Util.GetRarityColor(rarity);
        LocUtil.AssignText(RarityText, LocUtil.LocalizeEnumUpper(rarity));
        LocUtil.AssignText(MinimumText, range.MinToString());
    }
}
