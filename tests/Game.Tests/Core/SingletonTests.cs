/*
 * Checks that a singleton is created on first use or found in the world, outlives its scene, and
 * after being destroyed yields null with a warning instead of a new instance.
 */
namespace Ironvale.Game.Tests;

public class SingletonTests : GameTest
{
    private sealed class Manager : Singleton<Manager>;

    [Fact]
    public void ASingletonIsCreatedOnceAndNotAfterItsDestruction()
    {
        Scenes.Create("first");
        Manager manager = Manager.Instance!;
        Scenes.Unload(Scenes.Active);
        Assert.Same(manager, Manager.Instance);
        World.DestroyNow(manager.Object);
        Assert.Null(Manager.Instance);
        Assert.Contains(Lines, line => line.Kind == LogKind.Warning && line.Text.Contains("already destroyed"));
    }

    [Fact]
    public void AManagerOfASceneIsFound()
    {
        Manager placed = World.Create("placed").Add<Manager>();
        Assert.Same(placed, Manager.Instance);
    }
}
