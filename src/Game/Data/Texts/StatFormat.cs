namespace Ironvale.Game;

/// <summary>How a figure of an ability or spell is written; the design tables name it.</summary>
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
