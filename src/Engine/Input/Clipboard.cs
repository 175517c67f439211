namespace Ironvale.Engine;

/// <summary>The clipboard; shared with other programs unless headless.</summary>
public static class Clipboard
{
    private static string s_Own = "";

    public static string Text
    {
        get => Window.IsOpen ? WindowInput.Clipboard : s_Own;
        set
        {
            s_Own = value;
            if (Window.IsOpen)
                WindowInput.Clipboard = value;
        }
    }
}
