namespace Ironvale.Rules;

/// <summary>The field holds the key of a row of <typeparamref name="TRow"/>.</summary>
public sealed class LinksToAttribute<TRow> : LinkAttribute, ILinksTo
{
    public Type Row => typeof(TRow);
}
