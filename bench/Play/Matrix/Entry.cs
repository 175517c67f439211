namespace Ironvale.Bench.Play;

/// <summary>A row or a column of the matrix: a situation, or an event, and the steps that lead to it.</summary>
internal sealed record Entry(string Name, params Step[] Steps)
{
    public bool CanBegin => Steps.All(static step => step.CanTake());

    public void Play(Tester tester) => Array.ForEach(Steps, step => step.Take(tester));
}
