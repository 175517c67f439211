namespace Ironvale.Tests;

/// <summary>A short visit of the monkey from bench/Play, which fails on errors, blocked input, dead ends and a wrong wallet.</summary>
public sealed class MonkeyTests
{
    [Fact]
    public void Random_input_on_a_lossy_connection_breaks_nothing()
    {
        using var monkey = new Monkey(seed: 1);

        monkey.Play(TimeSpan.FromMinutes(4));

        // Any change to a screen changes the monkey's path, so only the breadth is checked.
        Assert.True(monkey.Reached.Count > 15, $"The monkey only reached {string.Join(", ", monkey.Reached)}");
    }
}
