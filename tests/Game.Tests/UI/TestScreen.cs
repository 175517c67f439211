using Ironvale.Game.UI;

namespace Ironvale.Game.Tests;

/// <summary>Records its lifecycle callbacks.</summary>
public sealed class TestScreen : Screen
{
    public List<string> Diary { get; } = [];

    public bool MayClose { get; set; } = true;

    public string Story => string.Join(' ', Diary);

    public override bool CanClose() => MayClose;

    /// <summary>Makes it close itself while opening, like a screen with nothing to show.</summary>
    public bool IsEmpty { get; set; }

    protected override void OnOpen()
    {
        Diary.Add("open");
        if (IsEmpty)
            Close();
    }

    protected override void OnOpenDone() => Diary.Add("opened");

    protected override void OnClose() => Diary.Add("close");

    protected override void OnCloseDone() => Diary.Add("closed");
}
