/*
 * Checks the word filter and the memory of chat messages in TextValidateUtil, which is static, so
 * each test begins with its own Init.
 */
using GameFramework;

namespace Zelk.Framework.Tests.Words;

public sealed class TextValidationTests : GameTest
{
    [Theory]
    [InlineData("xabcx", "x***cx")]
    [InlineData("abba", "******a")]
    [InlineData("zcd", "z***")]
    [InlineData("c", "c")]
    [InlineData("x\uFF21B4", "x***4")]
    [InlineData("1d!0t", "***")]
    [InlineData("", "")]
    public void Bad_words_are_covered(string text, string expected)
    {
        TextValidateUtil.Init(null, ["ab", "abc", "b", "cd", "idiot"]);

        // Each hit becomes three stars whatever its length. In "xabcx" the shorter "ab" is taken
        // before "abc", so the c stays. Wide letters and look-alikes such as 1 and ! for i are
        // matched too.
        Assert.Equal((expected, expected != text), TextValidateUtil.FilterBlockWords(text));
    }

    [Fact]
    public void The_same_words_wait_half_an_hour_over_a_restart()
    {
        TextValidateUtil.Init(null, []);
        TextValidateUtil.RecordChatMessage("你好 1");
        TextValidateUtil.Init(null, []);

        // Spaces, digits and punctuation don't count, so both messages come down to the same two
        // characters.
        Assert.True(TextValidateUtil.IsRepeatMessage("你!好2"));
        Assert.False(TextValidateUtil.IsRepeatMessage("再见"));

        TextValidateUtil.RecordChatMessage("hello");
        Assert.False(TextValidateUtil.IsRepeatMessage("good night"));
    }
}
