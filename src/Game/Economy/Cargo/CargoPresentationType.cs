namespace Ironvale.Game;

/// <summary>How the contents of a crate are shown.</summary>
public enum CargoPresentationType
{
    Normal,
    BuyoutGacha,
}
