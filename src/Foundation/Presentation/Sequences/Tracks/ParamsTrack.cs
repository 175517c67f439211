namespace Ironvale.Game;

/// <summary>Base class for tracks that only run with params of one type.</summary>
public class ParamsTrack<T> : ActTrack
    where T : ActParams
{
    protected T? Params { get; private set; }

    protected override bool TryStart(ActParams parameters)
    {
        Params = parameters as T;
        return Params != null;
    }
}
