namespace Ironvale.Engine;

/// <summary>Does something when it is clicked.</summary>
public sealed class Button : Control, IPointerClick
{
    [Authored]
    public UiEvent Clicked { get; private set; } = new();

    public override void Press()
    {
        if (IsUsable)
            Clicked.Raise();
    }

    public void PointerClick(PointerEvent pointer) => Press();
}
