namespace Ironvale.Game.UI;

/// <summary>How a squad of the player is marked, on the field as on its card.</summary>
public enum SquadDanger
{
    None,

    /// <summary>Little of it is left. Its bar is red and has a red frame until it is healed or lost.</summary>
    Lasting,

    /// <summary>It has nearly fallen, and calls for help by a sign.</summary>
    Calling,
}
