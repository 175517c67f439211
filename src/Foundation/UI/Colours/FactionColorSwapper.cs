/*
 * Tints an image once loading is done, and again whenever SetFaction is called. SetColor picks the
 * preset and the palette key of the faction to display, and Show resolves them to a colour, asking
 * the palette only if the preset is None.
 */
namespace Ironvale.Game;

/// <summary>Applies a faction's colour to the image on the same object.</summary>
public sealed class FactionColorSwapper : LoadingClientBehaviour
{
    /// <summary>If false, waits for <see cref="SetFaction"/>.</summary>
    [Authored] public bool AutoUsePlayerFaction { get; private set; } = true;

    /// <summary>If set, takes precedence over the palette key.</summary>
    [Authored] public UI.Util.ColorPreset BraskColor { get; private set; }

    [Authored] public UI.Util.ColorPreset SkarnColor { get; private set; }
    [Authored] public BraskColorManager.BraskColors BraskImageColor { get; private set; } = BraskColorManager.BraskColors.Brask;
    [Authored] public BraskColorManager.BraskColors SkarnImageColor { get; private set; } = BraskColorManager.BraskColors.Skarn;
    [Authored] public Faction FactionToDisplay { get; private set; }

    /// <summary>Also applies to its descendants.</summary>
    public void SetFaction(Faction faction)
    {
        // Includes inactive objects, so that parts shown later already have the right colour.
        foreach (FactionColorSwapper swapper in Object.GetAllBelow<FactionColorSwapper>(inactive: true))
        {
            swapper.FactionToDisplay = faction;
            swapper.SetColor();
        }
    }

    public void SetColor()
    {
        // Any other faction leaves the image's colour unchanged.
        if (FactionToDisplay == Faction.Brask)
            Show(BraskColor, BraskImageColor);
        else if (FactionToDisplay == Faction.Skarn)
            Show(SkarnColor, SkarnImageColor);
    }

    protected override void PostLoadStart()
    {
        // The player's side replaces a faction set before this point. If the player has no side
        // yet, the authored faction is kept.
        if (AutoUsePlayerFaction && Played.Side != Faction.None)
            FactionToDisplay = Played.Side;
        SetColor();
    }

    private void Show(UI.Util.ColorPreset preset, BraskColorManager.BraskColors key)
    {
        if (Get<Image>() is not { } image)
            return;
        // A preset needs no palette instance here. Without a preset or a palette, the image keeps
        // its colour.
        if (preset != UI.Util.ColorPreset.None)
            image.Color = UI.Util.GetColorPreset(preset);
        else if (BraskColorManager.Get() is { } palette)
            image.Color = palette.GetColor(key);
    }
}
