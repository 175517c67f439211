namespace Ironvale.Game;

/// <summary>Where a piece of a ruined building is broken off.</summary>
internal interface IBreak
{
    /// <summary>Returns roughly how far a place is beyond the break; up to 0, it is left.</summary>
    float GetDistance(Vector3 place);
}
