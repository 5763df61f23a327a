namespace ZVQMiniGames.Calendar;

/// <summary>Speech output: a question is a sequence of clips and of placeholders for dates, days and numbers.</summary>
public partial class QuestionBuilder
{
    /// <summary>
    /// Ends the names of clips for the middle of a sentence. The usual ones drop in pitch, as at the end of a sentence.
    /// </summary>
    private const string MidSentence = "-mid";

    /// <summary>Kinds of parts in a spoken question. Only dates, ordinals, days of the week and numbers are placeholders.</summary>
    public enum PartType
    {
        Every = 0,
        OnThe = 1,
        Before = 2,
        After = 3,
        Date = 4,
        Ordinals = 5,
        DayOfWeek = 6,
        Number = 7,
        Other = 8,
        And = 9,
    }

    /// <param name="date">Zero-based, as are the other values; <see cref="None"/> for those that the question doesn't mention.</param>
    public void BuildQuestionVOQueue(
        int questionType,
        int date,
        int ordinal,
        int number,
        int dayOfWeek1,
        int dayOfWeek2
    )
    {
        pQuestionVO.Clear();
        var day = dayOfWeek1;
        foreach (var part in m_QuestionType[questionType].pParts)
        {
            if (part.m_Clip != null)
            {
                pQuestionVO.Add(part.m_Clip);
                continue;
            }
            switch (part.m_PartType)
            {
                case PartType.Date:
                    Add(pMonthVo);
                    Add(m_DayNumberVoList.ElementAtOrDefault(date));
                    break;
                case PartType.Ordinals:
                    Add(m_OrdinalVoList.ElementAtOrDefault(ordinal));
                    break;
                case PartType.DayOfWeek:
                    Add(m_DayNameVoList.ElementAtOrDefault(day));
                    day = dayOfWeek2;
                    break;
                case PartType.Number:
                    Add(m_NumberVoList.ElementAtOrDefault(number));
                    break;
            }
        }
        for (var i = 0; i < pQuestionVO.Count - 1; i++)
            pQuestionVO[i] = Library.Load<SoundClip>(pQuestionVO[i].Name + MidSentence) ?? pQuestionVO[i];
        foreach (var week in pMonthTemplate)
            ZVDebug.Log(string.Join(' ', week), 10);
    }

    private void Add(SoundClip? clip)
    {
        if (clip != null)
            pQuestionVO.Add(clip);
    }

    /// <summary>Part of a spoken question: a fixed clip, or a placeholder.</summary>
    [SceneRecord]
    public class PartData
    {
        public PartType m_PartType;
        public SoundClip? m_Clip;

        /// <summary>Only a label for whoever edits the scene.</summary>
        public string m_Text = "";

        public PartType pPartType => m_PartType;
        public SoundClip? pClip => m_Clip;
        public string pText => m_Text;
    }

    /// <summary>Kind of question, as the sequence of its spoken parts.</summary>
    [SceneRecord]
    public class QuestionType
    {
        public List<PartData> m_Parts = [];

        public List<PartData> pParts => m_Parts;
    }
}
