/*
 * Chooses between two authored sprites by faction. WhenEnabled takes the player's side if asked to
 * and applies the sprite, while SetFaction does so for another faction.
 */
namespace Ironvale.Game;

/// <summary>Shows a faction's sprite in the image on the same object.</summary>
public sealed class FactionSpriteSwapper : Behaviour
{
    /// <summary>If false, waits for <see cref="SetFaction"/>.</summary>
    [Authored] public bool AutoUsePlayerFaction { get; private set; } = true;

    [Authored] public Sprite? BraskSprite { get; private set; }
    [Authored] public Sprite? SkarnSprite { get; private set; }
    [Authored] public Faction FactionToDisplay { get; private set; }

    /// <summary>Also applies to its descendants.</summary>
    public void SetFaction(Faction faction)
    {
        foreach (FactionSpriteSwapper swapper in Object.GetAllBelow<FactionSpriteSwapper>(inactive: true))
        {
            swapper.FactionToDisplay = faction;
            swapper.SetSprite();
        }
    }

    public void SetSprite()
    {
        // The pattern covers both factions before the image is looked up; any other faction leaves
        // the sprite as it is.
        if (FactionToDisplay is Faction.Brask or Faction.Skarn && Get<Image>() is { } image)
            image.Sprite = FactionToDisplay == Faction.Brask ? BraskSprite : SkarnSprite;
    }

    protected override void WhenEnabled()
    {
        // Runs at every enabling, so the player's side then replaces one given by SetFaction,
        // unless AutoUsePlayerFaction is false.
        if (AutoUsePlayerFaction && Played.Side != Faction.None)
            FactionToDisplay = Played.Side;
        SetSprite();
    }
}
