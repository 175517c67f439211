using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>The players that the camps are measured with. They differ in what they take along and how they use it.</summary>
/// <param name="Name">Its column in the table.</param>
/// <param name="Sensible">Plays well, in place of lazily.</param>
/// <param name="Levels">Its cards are this many levels above the base's headquarters.</param>
/// <param name="Choose">Its cards, for a seed.</param>
internal sealed record AttackerKind(string Name, bool Sensible, int Levels, Func<int, ICardChoice> Choose)
{
    /// <summary>Takes another sensible squad for each seed.</summary>
    public const string SQUADS = "squads";

    public static AttackerKind[] All { get; } =
    [
        new("sensible", true, 0, static _ => new SuitableCards()),
        new("lazy", false, 0, static _ => new NewestCards()),
        new("random", true, 0, static seed => new RandomCards(new Rng(seed))),
        new("lower", true, -2, static _ => new SuitableCards()),
        new("higher", true, 2, static _ => new SuitableCards()),
        new(SQUADS, true, 0, static seed => new SuitableCards(new Rng(seed))),
    ];
}
