[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Ironvale.Engine.Tests;

/// <summary>Provides a fresh headless engine for each test. Its state is static, so tests run sequentially.</summary>
public abstract class EngineTest : IDisposable
{
    private readonly List<string> m_Problems = [];

    protected EngineTest()
    {
        Host.Start(new HostOptions { Headless = true, Seed = 1 });
        Recorder.Lines.Clear();
        Log.Line += Collect;
    }

    /// <summary>Errors and exceptions in the log so far.</summary>
    protected IReadOnlyList<string> Problems => m_Problems;

    public virtual void Dispose()
    {
        Host.Dispose();
        GC.SuppressFinalize(this);
    }

    private void Collect(string text, string stack, LogKind kind)
    {
        if (kind >= LogKind.Error)
            m_Problems.Add(text);
    }
}
