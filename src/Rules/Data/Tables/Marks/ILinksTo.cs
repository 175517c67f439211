namespace Ironvale.Rules;

/// <summary>The row class behind a link, whatever its type argument.</summary>
public interface ILinksTo
{
    Type Row { get; }
    bool Required { get; }
}
