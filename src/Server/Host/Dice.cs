namespace Ironvale.Server;

/// <summary>The server's random numbers, except for secrets. Seeding them on the ledger's thread makes a run repeatable.</summary>
internal static class Dice
{
    [ThreadStatic]
    private static Random? s_Seeded;

    public static Random Shared => s_Seeded ?? Random.Shared;

    public static void SeedThisThread(int seed) => s_Seeded = new Random(seed);
}
