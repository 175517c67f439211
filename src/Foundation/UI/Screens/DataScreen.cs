namespace Ironvale.Game.UI;

/// <summary>A screen that is opened with data.</summary>
public abstract class DataScreen<T> : Screen
    where T : class, IScreenData
{
    protected T? ScreenData { get; private set; }

    public void Open(T? data, bool skipAnimation = false, Action? onClosed = null)
    {
        ScreenData = data;
        Open(skipAnimation, onClosed);
    }

    /// <summary>Data of another type is treated as null.</summary>
    public sealed override void Open(IScreenData? data, bool skipAnimation, Action? onClosed) => Open(data as T, skipAnimation, onClosed);
}
