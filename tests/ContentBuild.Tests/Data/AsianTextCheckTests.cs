/*
 * Checks that AsianTextCheck.FindError returns an error for faulty Japanese, Korean and Chinese
 * texts and null for sound ones.
 */
using Ironvale.ContentBuild.Checks;

namespace Ironvale.ContentBuild.Tests;

public sealed class AsianTextCheckTests
{
    /// <summary>
    /// The Chinese cases mirror each other: a traditional character fails in zh-CN, a simplified
    /// one in zh-TW.
    /// </summary>
    [Theory]
    [InlineData("ja", "{0}:{1}")]
    [InlineData("ja", "ストアを開きましょう。")]
    [InlineData("ko", "{0}이 부족합니다.")]
    [InlineData("ko", "영웅을 배치하세요。")]
    [InlineData("zh-CN", "沒有空位")]
    [InlineData("zh-CN", "没有空位.")]
    [InlineData("zh-TW", "没有空位")]
    public void Mistakes_are_found(string language, string text) => Assert.NotNull(AsianTextCheck.FindError(language, text));

    /// <summary>
    /// Between digits, Japanese keeps its ASCII punctuation.
    /// </summary>
    [Theory]
    [InlineData("ja", "<color=#FF9A8C>{0}</color>は12:30に1,000個、OpenGL 3.3で。")]
    [InlineData("ko", "{0}만으로는 부족합니다. {1}에서 더 얻으세요.")]
    [InlineData("zh-CN", "瞭望台没有空位……")]
    [InlineData("zh-TW", "這裡沒有空位。")]
    public void Correct_texts_pass(string language, string text) => Assert.Null(AsianTextCheck.FindError(language, text));
}
