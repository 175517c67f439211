namespace Ironvale.Game;

/// <summary>The parts of a <see cref="CommonItemContents"/> cell that are shown.</summary>
[Flags]
public enum CommonItemContentsType
{
    Image = 1,
    Title = 2,
    Count = 4,
    Required = 8,
    CurrentAndRequired = 16,
}
