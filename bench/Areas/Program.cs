using Ironvale.Game.Tests;

// Which area of the game uses which: the number of uses, and of the types used. Mutual uses come first, those easiest to turn round at the top:
//   dotnet run --project bench/Areas
// The single uses in one direction:
//   dotnet run --project bench/Areas Units Store
AreaUse[] uses = AreaUses.Read();
if (args is [string user, string used])
{
    foreach (AreaUse use in uses.Where(use => use.From == user && use.To == used).OrderBy(use => use.Place, StringComparer.Ordinal))
        Console.WriteLine($"{use.Place} → {use.Type}{(use.Member == use.Type ? "" : "." + use.Member)}");
    return;
}

ILookup<(string From, string To), AreaUse> edges = uses.ToLookup(static use => (use.From, use.To));
int Count(string from, string to) => edges[(from, to)].Count();
string Describe(string from, string to) => $"{from} → {to} {Count(from, to)} ({edges[(from, to)].DistinctBy(static use => use.Type).Count()})";
(string From, string To)[] pairs = [.. edges.Select(static edge => edge.Key).OrderBy(edge => Count(edge.From, edge.To)).ThenBy(static edge => edge)];
foreach ((string from, string to) in pairs.Where(pair => edges.Contains((pair.To, pair.From))))
{
    if ((Count(from, to), from).CompareTo((Count(to, from), to)) < 0)
        Console.WriteLine($"{Describe(from, to),-45}{Describe(to, from)}");
}

Console.WriteLine();
foreach ((string from, string to) in pairs.Where(pair => !edges.Contains((pair.To, pair.From))).Order())
    Console.WriteLine(Describe(from, to));
