[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Ironvale.Game.Tests;

/// <summary>A fresh headless engine for each test, with a clock that the test controls.</summary>
public abstract class GameTest : IDisposable
{
    protected GameTest()
    {
        Host.Start(new HostOptions { Headless = true, Seed = 1, Clock = () => Now });
        GameWorld.Register();
        Log.Line += (text, _, kind) => Lines.Add((kind, text));
    }

    protected DateTime Now { get; set; } = new(2030, 5, 17, 12, 0, 0, DateTimeKind.Utc);

    protected List<(LogKind Kind, string Text)> Lines { get; } = [];

    protected IEnumerable<string> Problems => Lines.Where(line => line.Kind >= LogKind.Error).Select(line => line.Text);

    public virtual void Dispose()
    {
        Host.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Steps the engine for some seconds at a frame rate.</summary>
    protected static void Simulate(double seconds, int rate = 30)
    {
        for (int frame = 0; frame < seconds * rate; frame++)
            Host.Step(1.0 / rate);
    }
}
