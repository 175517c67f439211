namespace Ironvale.Game.UI;

/// <summary>How a squad of the player is marked, on the field as on its card.</summary>
public enum SquadDanger
{
    None,

    /// <summary>Little of it is left. Its bar has a small sign until it is healed or lost.</summary>
    Lasting,

    /// <summary>It is in new danger, and calls for help by a large sign for some seconds.</summary>
    Calling,
}
