namespace Ironvale.Server;

/// <summary>The root of all chance in the simulated world. Development servers all share one world, so that tests can name its people.</summary>
internal sealed class WorldSeed(ServerOptions options)
{
    public Chance Get(Transaction data)
    {
        if (data.First<long?>("select cast(value as integer) from meta where name = 'seed'") is not { } seed)
        {
            seed = options.Developer ? 1 : Dice.Shared.Next();
            data.Change("insert into meta values ('seed', @seed)", new { seed });
        }

        return new Chance((ulong)seed);
    }
}
