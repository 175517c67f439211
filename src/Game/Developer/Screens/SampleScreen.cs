using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>A screen for trying out the stack and the queue.</summary>
public sealed class SampleScreen : Screen
{
    /// <summary>Lowest first.</summary>
    public static IReadOnlyList<ScreenType> Types { get; } = [ScreenType.Achievements, ScreenType.FREE1, ScreenType.FREE2];

    [Authored] public Text? Title { get; private set; }

    /// <summary>Opens the next screen type that is not open yet.</summary>
    public void OpenNext()
    {
        foreach (ScreenType type in Types)
        {
            if (ScreenManager.Get().IsScreenOpen(type))
                continue;
            ScreenManager.Get().OpenScreen(type);
            return;
        }
    }

    protected override void OnOpen() => Title!.Value = $"Screen {ScreenManager.Get().GetStackCount() + 1}";
}
