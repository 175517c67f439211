namespace Ironvale.Game.Developer;

/// <summary>The keys of the texts that one place shows in turn, such as the names of all buildings.</summary>
internal sealed record TextOrigin(IReadOnlyCollection<string> Keys, string[] Arguments, bool IsUpper)
{
    public IEnumerable<string> Read() => Keys.Select(key => IsUpper ? LocUtil.LocalizeUpper(key, Arguments) : LocUtil.Localize(key, Arguments));
}
