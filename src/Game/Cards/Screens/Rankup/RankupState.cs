namespace Ironvale.Game;

/// <summary>Whether a card can reach a certain rank now.</summary>
public enum RankupState
{
    None,
    CanUpgrade,
    NotEnoughRank,
    NotEnoughMaterial,
    Done,
}
