/*
 * Satisfies callers that start analytics, without collecting or sending anything.
 */
namespace Ironvale.Engine;

/// <summary>Gathers nothing.</summary>
public sealed class NoGameAnalytics : IGameAnalytics
{
    public void Start()
    {
    }
}
