namespace Ironvale.Game;

/// <summary>Decides which queued events a controller keeps.</summary>
public interface IActParamsFilter
{
    bool AllowParams(ActParams parameters);
}
