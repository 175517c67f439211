namespace Ironvale.Engine;

/// <summary>Forgets everything that the interface keeps from one run to the next.</summary>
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
