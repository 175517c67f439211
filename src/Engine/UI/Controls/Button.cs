namespace Ironvale.Engine;

/// <summary>Raises an event when it is clicked.</summary>
public sealed class Button : Control, IPointerClick
{
    static Button() => Host.OnReset(static () => AnyClicked = null);

    /// <summary>Raised for every button, after its own event.</summary>
    public static event Action? AnyClicked;

    [Authored]
    public UiEvent Clicked { get; private set; } = new();

    public override void Press()
    {
        if (!IsUsable)
            return;
        Clicked.Raise();
        AnyClicked?.Invoke();
    }

    public void PointerClick(PointerEvent pointer) => Press();
}
