/*
 * Fails when the colours of two soldiers on one side are too much alike, naming both and their
 * likeness.
 */
using Ironvale.ContentBuild.Models;

namespace Ironvale.ContentBuild.Tests;

/// <summary>Checks that players can tell soldiers apart in a crowd.</summary>
public sealed class CastModelTests
{
    private const float MOST_ALIKE = .86f;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Soldiers_of_a_side_differ_in_their_colours(bool areEnemies)
    {
        (string One, string Other, float Alike)[] pairs = [.. SquadColours.FindClosest(areEnemies)];
        // Assert.All passes on an empty list, so a search without results would go unnoticed.
        Assert.NotEmpty(pairs);
        Assert.All(pairs, static pair => Assert.True(pair.Alike < MOST_ALIKE, $"{pair.One} and {pair.Other} are too alike: {pair.Alike:0.00}"));
    }
}
