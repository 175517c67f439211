using Ironvale.Game.UI;

namespace Ironvale.Game.Tests;

/// <summary>Writes down what happens to it.</summary>
public sealed class TestScreen : Screen
{
    public List<string> Diary { get; } = [];

    public bool MayClose { get; set; } = true;

    public string Story => string.Join(' ', Diary);

    public override bool CanClose() => MayClose;

    /// <summary>It finds nothing to show and closes while it opens.</summary>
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
