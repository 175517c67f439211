namespace Ironvale.Engine;

/// <summary>Resets the static state of the UI between runs.</summary>
internal static class UiSystem
{
    public static void Reset()
    {
        Stage.Reset();
        LayoutPass.Reset();
        PointerEvents.Reset();
        Focus.Reset();
        Sprites.Reset();
        ControlSprites.Reset();
        TypeStyles.Reset();
        Input.Reset();
    }
}
