using Ironvale.Game.Developer;

namespace Ironvale.Tests;

public sealed class DeveloperSceneTests : WholeGameTest
{
    /// <summary>They name cards, models and screens that may change while nobody looks at them.</summary>
    [Fact]
    public void Every_developer_scene_opens()
    {
        foreach (string scene in DeveloperScenes.Names)
        {
            Assert.True(DeveloperScenes.Open(scene), scene);
            Idle(.1);
        }

        Assert.DoesNotContain(Lines, static line => line.Kind == LogKind.Error);
    }
}
