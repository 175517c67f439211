namespace Ironvale.Engine;

/// <summary>What was last copied; shared with all programs where there is a window.</summary>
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
