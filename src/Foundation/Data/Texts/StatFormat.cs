namespace Ironvale.Game;

/// <summary>The display format of an ability or spell stat, as named in the design tables.</summary>
public enum StatFormat
{
    None,
    AsPercentage,
    AsNumber,
    NumberToPercentage,
    PercentageToNumber,
    NumberToInvertedPercentage,
    InvertedPercentage,
}
