namespace Ironvale.Bench.Play;

/// <summary>A step towards a situation or an event. A path in its place is a click, as in a walk.</summary>
/// <param name="CanTake">False while the step isn't possible, such as a click on a covered button.</param>
internal sealed record Step(Action<Tester> Take, Func<bool> CanTake)
{
    public Step(Action<Tester> take)
        : this(take, static () => true)
    {
    }

    public static implicit operator Step(string path) =>
        new(tester => tester.Controls.Click(path), () => !Pointer.Held && WalkTargets.PointOf(path, isDrop: false, out _) != null);
}
