/*
 * Runs the walker on small scripts against a menu of two buttons and checks the exit code it
 * leaves when it asks the host to quit. The script goes through a temporary file, as the walker
 * takes a path.
 */
using Xunit;

namespace Ironvale.Engine.Tests;

public sealed class WalkTests : UiTest
{
    /// <summary>
    /// A wait that times out, an unknown command and a handler that throws give 1; comments and
    /// blank lines are skipped.
    /// </summary>
    [Theory]
    [InlineData("click Menu/Play\nexpect Menu/Play \"on 1\"\ngone Menu/Wait", 0)]
    [InlineData("# nothing\n\nclick 50,580", 0)]
    [InlineData("wait Menu/Nowhere 0.1", 1)]
    [InlineData("fly Menu/Play", 1)]
    [InlineData("click Menu/Broken", 1)]
    public void Ends_with_an_exit_code(string steps, int code)
    {
        RectTransform menu = Box(Root, "Menu", 0, 0, 400, 100);
        AddButton(menu, "Play", 0, () => "on 1");
        AddButton(menu, "Broken", 200, () => throw new InvalidOperationException("as ordered"));
        string file = Path.GetTempFileName();
        File.WriteAllText(file, steps);
        Walker.Start(new WalkOptions { File = file, Shots = Path.GetTempPath() });
        // The bound turns a walk that never quits into a failed assertion instead of a hang.
        for (int i = 0; i < 300 && !Host.Quitting; i++)
            Frames();
        File.Delete(file);
        Assert.True(Host.Quitting);
        Assert.Equal(code, Walker.ExitCode);
    }

    private static void AddButton(RectTransform menu, string name, float x, Func<string> press)
    {
        RectTransform rect = Box(menu, name, x, 0, 100, 50);
        var text = Add<Text>(rect);
        text.Value = name;
        Add<Button>(rect).Clicked.Add(() => text.Value = press());
    }
}
