namespace Ironvale.Rules;

/// <summary>Exposes a link's row class, regardless of its type argument.</summary>
public interface ILinksTo
{
    Type Row { get; }
    bool Required { get; }
}
