using System.Globalization;
using Ironvale.Bench.Loading;

// The waits of a player and the memory of the game: first start, second start, map, battle and back, in a window. The waits that every
// start has are not counted. Programs are measured in turn, so that the machine's other load is shared fairly; each argument is a work
// tree in which ./play has built the game:
//   dotnet run -c Release --project bench/Loading -- 3 . ../before                  (rounds, work trees)
if (args.Length == 0 || !int.TryParse(args[0], CultureInfo.InvariantCulture, out int rounds) || rounds < 1)
{
    Console.Error.WriteLine("Write the number of rounds, then the work trees (by default the current folder)");
    return 1;
}

Contestant[] contestants = [.. args.Skip(1).DefaultIfEmpty(".").Select(static tree => new Contestant(tree))];
try
{
    for (int round = 0; round < rounds; round++)
    {
        foreach (Contestant contestant in contestants)
            contestant.Play();
    }

    foreach (Contestant contestant in contestants)
        contestant.Print();
}
finally
{
    Array.ForEach(contestants, static contestant => contestant.Dispose());
}

return 0;
