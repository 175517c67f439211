namespace Ironvale.Common.Tests;

public sealed class AesTextTests
{
    [Fact]
    public void Only_the_right_key_yields_a_text()
    {
        const string KEY = "0123456789abcdef", OTHER = "fedcba9876543210", TEXT = "{\"name\":\"Grüße\", \"trophies\":[1,2,3]}";

        // One text in 256 has what looks like a valid padding under a wrong key.
        for (int i = 0; i < 4000; i++)
        {
            string secret = AesText.Encrypt(TEXT, KEY);
            Assert.Null(AesText.Decrypt(secret, OTHER));
            Assert.Equal(TEXT, AesText.Decrypt(secret, KEY));
        }
    }
}
