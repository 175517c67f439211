/*
 * Checks that a badge shows its latest count, capped at 99, and disappears for zero or less.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Tests;

public sealed class BadgeTests : InterfaceTest
{
    [Theory]
    [InlineData(1, "1")]
    [InlineData(99, "99")]
    [InlineData(5000, "99")]
    [InlineData(0, "")]
    [InlineData(-3, "")]
    public void Count_up_to_99_and_hide_at_zero(int count, string text)
    {
        Image picture = Make<Image>(null);
        Text number = Make<Text>(picture.Transform);
        BadgeNotification badge = Make<BadgeNotification>(null, ("Badge", picture), ("Counter", number));
        // Starts from a visible 7, so that hiding has something to undo and adding up would show 8
        // for 1.
        badge.Push(7);

        badge.Push(count);

        Assert.Equal(text, number.Value);
        Assert.Equal(text.Length > 0, picture.Object.Active);
    }
}
