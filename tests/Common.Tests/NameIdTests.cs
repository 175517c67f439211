/*
 * Pins NameId.Of to fixed numbers, some of them negative, so that any change to the calculation
 * fails here.
 */
namespace Ironvale.Common.Tests;

public class NameIdTests
{
    [Theory]
    [InlineData("", 0)]
    [InlineData("123456789", -873187034)]
    [InlineData("Idle", 2081823275)]
    [InlineData("Move", 1326225478)]
    [InlineData("Stagger", -161963885)]
    [InlineData("Sp_Gen_Flare01", 1407045878)]
    public void Ids_are_stable(string name, int id) => Assert.Equal(id, NameId.Of(name));
}
