namespace Ironvale.Game;

/// <summary>The pages of the store; the number is the page's place.</summary>
public enum StorePage
{
    Packs,
    Resources,
    Cargo,
    Defence,
    Support,
    Alliance,
    EventTab01,
    EventTab02,
}
