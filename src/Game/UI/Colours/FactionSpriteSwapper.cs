/*
 * Picks one of two authored sprites by FactionToDisplay and puts it in the Image on the same
 * object. The faction comes from the player's wallet on enabling, or from SetFaction, which hands
 * it to the swappers it finds below, inactive ones included.
 */
namespace Ironvale.Game;

/// <summary>Shows the sprite of a side in the image beside it.</summary>
public sealed class FactionSpriteSwapper : Behaviour
{
    /// <summary>False waits for <see cref="SetFaction"/>.</summary>
    [Authored] public bool AutoUsePlayerFaction { get; private set; } = true;

    [Authored] public Sprite? BraskSprite { get; private set; }
    [Authored] public Sprite? SkarnSprite { get; private set; }
    [Authored] public Faction FactionToDisplay { get; private set; }

    /// <summary>Dresses everything below it as well.</summary>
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
        // With another faction, or without an Image, the picture stays as it is.
        if (FactionToDisplay is Faction.Brask or Faction.Skarn && Get<Image>() is { } image)
            image.Sprite = FactionToDisplay == Faction.Brask ? BraskSprite : SkarnSprite;
    }

    protected override void WhenEnabled()
    {
        // Enabling overwrites what SetFaction gave while AutoUsePlayerFaction is on; without a
        // wallet the earlier value stays.
        if (AutoUsePlayerFaction && PlayerWallet.Get() is { } wallet)
            FactionToDisplay = wallet.GetPlayerFaction();
        SetSprite();
    }
}
