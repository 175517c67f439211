namespace Ironvale.Game;

/// <summary>The store's pages; the value is the page index.</summary>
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
