namespace Ironvale.Bench.Rates;

/// <summary>Something measured at one frame rate.</summary>
/// <param name="Value">In any unit.</param>
/// <param name="Slack">What may differ because everything begins and ends with a frame.</param>
internal readonly record struct Measure(double Value, double Slack = 0)
{
    /// <summary>The longest frame that is measured, in seconds.</summary>
    public const double FRAME = 1 / 30.0;
}
