namespace Ironvale.Bench.Play;

/// <summary>The direction in which a <see cref="LossyLine"/> loses everything.</summary>
internal enum Outage
{
    None,
    Requests,
    Responses,
}
