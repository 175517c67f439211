/*
 * Writes a line for each hook call into one static list shared by all recorders, then hands the
 * hook's name to the test's action.
 */
namespace Ironvale.Engine.Tests;

/// <summary>Records its hook calls in order.</summary>
internal sealed class Recorder : Behaviour
{
    public static List<string> Lines { get; } = [];

    public string Tag = "";
    /// <summary>
    /// On an active object, Add has already run \"created\" and \"enabled\" before this can be set;
    /// below an inactive parent it is in time.
    /// </summary>
    public Action<string>? During;

    protected override void WhenCreated() => Note("created");
    protected override void WhenEnabled() => Note("enabled");
    protected override void WhenDisabled() => Note("disabled");
    protected override void WhenStarted() => Note("started");
    protected override void EachTick() => Note("tick");
    protected override void EachFrame() => Note("frame");
    protected override void AfterFrame() => Note("late");
    protected override void WhenDestroyed() => Note("destroyed");

    private void Note(string hook)
    {
        // Noted before the action runs, so that lines caused by the action follow it.
        Lines.Add(Tag.Length > 0 ? $"{Tag} {hook}" : $"{Name} {hook}");
        During?.Invoke(hook);
    }
}
